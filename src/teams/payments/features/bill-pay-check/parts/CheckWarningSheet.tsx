import { TitledDialog } from '@app/shared/sheets/TitledDialog';
import { getStore } from '@core/features/store/current-store';
import { useAppDispatch } from '@core/features/store/hooks';
import { registerSlice } from '@core/features/store/registry';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { useIsFocused } from '@react-navigation/native';
import { createSlice } from '@reduxjs/toolkit';
import { useSelector } from 'react-redux';
import { CARDHOLDER_NOTICES } from '../../../parts/zelk-card-needed';
import { CardImage } from './CardImage';

const slice = createSlice({
  name: 'checkWarning',
  initialState: { isOpen: false },
  reducers: { opened: () => ({ isOpen: true }), closed: () => ({ isOpen: false }) },
});
const selectWarning = registerSlice(slice, 'member');

/** Shows on the focused screen that renders `CheckWarningSheet`. */
export const openCheckWarningSheet = () => void getStore().dispatch(slice.actions.opened());

export function CheckWarningSheet() {
  const dispatch = useAppDispatch();
  const { navigateTo } = useZelkNavigation();
  const { isOpen } = useSelector(selectWarning);
  const isFocused = useIsFocused();
  const close = () => void dispatch(slice.actions.closed());

  function learnMore() {
    close();
    navigateTo('CardSelectorScreen');
  }

  return (
    <TitledDialog
      show={isOpen && isFocused}
      onClose={close}
      title="Checks need a Zelk Card"
      text={`${CARDHOLDER_NOTICES.CHECK}.`}
      closeLabel="Not now"
    >
      <CardImage />
      <Button content="Learn about the Zelk Card" size="large" behavior="fill" onPress={learnMore} />
    </TitledDialog>
  );
}
