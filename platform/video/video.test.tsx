import { render, waitFor } from '@testing-library/react';
import { Video } from './index.web';

test('a browser that refuses sound plays muted, and one that refuses that too is an error', async () => {
  const refused = Object.assign(new Error('Not allowed'), { name: 'NotAllowedError' });
  const play = jest.spyOn(HTMLMediaElement.prototype, 'play').mockRejectedValueOnce(refused).mockResolvedValueOnce();
  const onError = jest.fn();
  const { unmount } = render(<Video uri="/clip.mp4" onError={onError} />);
  await waitFor(() => expect(play).toHaveBeenCalledTimes(2));
  expect(onError).not.toHaveBeenCalled();
  unmount();

  play.mockRejectedValue(refused);
  render(<Video uri="/clip.mp4" isMuted onError={onError} />);
  await waitFor(() => expect(onError).toHaveBeenCalledWith(refused));
});
