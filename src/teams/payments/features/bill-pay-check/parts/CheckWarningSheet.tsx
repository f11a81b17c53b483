import { getStore } from '@core/features/store/current-store';
import { useAppDispatch } from '@core/features/store/hooks';
import { registerSlice } from '@core/features/store/registry';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Button } from '@kit/controls/buttons/Button';
import { Secondary } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import { useIsFocused } from '@react-navigation/native';
import { createSlice } from '@reduxjs/toolkit';
import { useSelector } from 'react-redux';
import { CardImage } from './CardImage';

const TITLE = 'Checks need a Zelk Card';
const TEXT = 'Rent payments through paper check are only available to Zelk cardholders';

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
    navigateTo('ZelkCardNotFound', { title: TEXT });
  }

  return (
    <SheetDialog show={isOpen && isFocused} close={close} accessibilityLabel={TITLE}>
      <Box gap="between-md" pt="padding-4xl">
        <CardImage />
        <Heading.Sm>{TITLE}</Heading.Sm>
        <Secondary.Md>{`${TEXT}.`}</Secondary.Md>
        <Button content="Learn about the Zelk Card" behavior="fill" onPress={learnMore} />
        <Button content="Not now" behavior="fill" color="secondary" onPress={close} />
      </Box>
    </SheetDialog>
  );
}
