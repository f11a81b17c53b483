import { AxiosHeaders } from 'axios';
import { createTransportAdapter } from './transport-adapter';

test('a request through a transport that never answers ends', async () => {
  const send = createTransportAdapter(() => new Promise(() => {}));
  const request = send({ url: '/pay', data: '{}', timeout: 5, headers: new AxiosHeaders() });
  await expect(request).rejects.toMatchObject({ code: 'ERR_NETWORK' });
});
