import { useIsFocused } from '@react-navigation/native';
import type { UnknownAction } from '@reduxjs/toolkit';
import { useLayoutEffect, useState } from 'react';
import { useSelector } from 'react-redux';
import { useAppDispatch } from './hooks';
import type { RootState } from './slices';

/**
 * The form of this screen, in a slice that holds one form for all screens of its kind. A link can open another of them over
 * this one, which fills the slice with its own. This screen keeps what it had meanwhile, and puts it back afterwards:
 *
 *     const booking = useOwnForm(selectAmenityBooking, bookingBroughtBack);
 *
 * Parts of the screen take it from here. Read from the store, a covered screen would act on the other one's.
 */
export function useOwnForm<Form>(
  selectForm: (state: RootState) => Form,
  broughtBack: (form: Form) => UnknownAction,
): Form {
  const dispatch = useAppDispatch();
  const isInFront = useIsFocused();
  const current = useSelector(selectForm);
  const [own, setOwn] = useState({ form: current, isCovered: false });
  if (!isInFront && !own.isCovered) setOwn({ ...own, isCovered: true });
  if (isInFront && !own.isCovered && own.form !== current) setOwn({ form: current, isCovered: false });

  useLayoutEffect(() => {
    if (!isInFront || !own.isCovered) return;
    dispatch(broughtBack(own.form));
    setOwn({ form: own.form, isCovered: false });
  }, [dispatch, broughtBack, isInFront, own]);
  return own.form;
}
