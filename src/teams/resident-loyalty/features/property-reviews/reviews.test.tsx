import { navigationRef } from '@core/services/navigation/navigation-ref';
import { StackActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { showAtHome } from '../../parts/test-support';
import { UserReviewSubmission } from './parts/UserReviewSubmission';

test('what a resident writes while their first review is posted stays', async () => {
  const review = { id: 'own', rating: 4, createdAt: '2026-01-02', likeCount: 0 };
  const answers: Record<string, object> = { '/property/alder/own-review': {}, '/reviews/own': review };
  async function put() {
    answers['/property/alder/own-review'] = { reviewId: 'own' };
    return { data: review };
  }
  showAtHome(<UserReviewSubmission propertyUuid="alder" />, { answers, put });
  const star = await screen.findByLabelText('Rate 4 of 5');
  fireEvent.click(star);
  expect(star.getAttribute('aria-pressed')).toBe('true');
  fireEvent.click(screen.getByText('Post review'));
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'Quiet at night' } });
  await act(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(screen.getByDisplayValue('Quiet at night')).toBeTruthy();
});

test('a review stays while its writer looks something up, until it is posted', async () => {
  const review = { id: 'own', rating: 4, createdAt: '2026-01-02', likeCount: 0, text: 'Quiet at night' };
  showAtHome(<UserReviewSubmission propertyUuid="alder" />, { put: async () => ({ data: review }) });
  const openAgain = () => act(() => navigationRef.dispatch(StackActions.replace('Screen')));
  fireEvent.click(await screen.findByLabelText('Rate 4 of 5'));
  fireEvent.change(screen.getByRole('textbox'), { target: { value: 'Quiet at night' } });
  openAgain();
  await screen.findByDisplayValue('Quiet at night');

  fireEvent.click(screen.getByText('Post review'));
  await waitFor(() => expect(screen.queryByRole('textbox')).toBeNull());
  openAgain();
  await screen.findByLabelText('Rate 4 of 5');
  expect(screen.queryByRole('textbox')).toBeNull();
});

test('whoever has touched a star of their posted review by mistake can keep it', async () => {
  const review = { id: 'own', rating: 4, createdAt: '2026-01-02', likeCount: 0, text: 'Quiet at night' };
  const answers = { '/property/alder/own-review': { reviewId: 'own' }, '/reviews/own': review };
  showAtHome(<UserReviewSubmission propertyUuid="alder" />, { answers });
  fireEvent.click(await screen.findByLabelText('Rate 1 of 5'));
  fireEvent.click(screen.getByText('Cancel'));
  expect(screen.getByLabelText('Rate 4 of 5').getAttribute('aria-pressed')).toBe('true');
  expect(screen.queryByText('Post review')).toBeNull();
});
