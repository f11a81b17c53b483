/*
 * Mounting puts a page's sheet last in a shared list and unmounting takes it out, so opening
 * reaches the list's sheet again once the restaurant's is gone.
 */
import { act, render, screen } from '@testing-library/react';
import { ErrorBottomSheet, openErrorBottomSheet } from './errors';

test('the error sheet of a page opens again after a page over it that had one too', async () => {
  const list = <ErrorBottomSheet key="list" title="Of the list" body="" />;
  const restaurant = <ErrorBottomSheet key="restaurant" title="Of the restaurant" body="" />;
  const { rerender } = render([list]);
  rerender([list, restaurant]);
  rerender([list]);
  act(openErrorBottomSheet);
  await screen.findByText('Of the list');
});
