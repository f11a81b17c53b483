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
 * Parts of the screen take it from here. Read from the store, a covered screen would act on the other one's. `first` is what a
 * screen starts with, unless whoever opens it has filled the slice. Where this screen's own steps may change the slice while
 * they lie over it, the reducer of `broughtBack` tells by an id whose form it holds, as that of `guestCheckBroughtBack` does.
 */
export function useOwnForm<Form>(
  selectForm: (state: RootState) => Form,
  broughtBack: (form: Form) => UnknownAction,
  first?: Form,
): Form {
  const dispatch = useAppDispatch();
  const isInFront = useIsFocused();
  const current = useSelector(selectForm);
  const [own, setOwn] = useState({ form: first ?? current, isStored: first === undefined });
  if (!isInFront && own.isStored) setOwn({ ...own, isStored: false });
  if (isInFront && own.isStored && own.form !== current) setOwn({ form: current, isStored: true });

  useLayoutEffect(() => {
    if (!isInFront || own.isStored) return;
    dispatch(broughtBack(own.form));
    setOwn({ form: own.form, isStored: true });
  }, [dispatch, broughtBack, isInFront, own]);
  return own.form;
}
