import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import type { LandlordForm } from '@core/features/residence/types';
import { useAppDispatch } from '@core/features/store/hooks';
import { useIsFocused } from '@react-navigation/native';
import { useSelector } from 'react-redux';
import { ConfirmCardSheet } from './ConfirmCardSheet';
import { updatePM } from './requests';
import { closeLandlordSheet, selectLandlordSheet, selectRefusedLandlord } from './state';

interface Props {
  /** A form that saves changes itself: what it changes, and its way to send that again. */
  form?: { changes: keyof LandlordForm; submit: () => unknown };
}

/** The sheets that a refused landlord save opens. Once the member has passed its check, the change is saved. */
export function LandlordSheets({ form }: Props) {
  const dispatch = useAppDispatch();
  const sheet = useSelector(selectLandlordSheet);
  const refused = useSelector(selectRefusedLandlord);
  const isFocused = useIsFocused();
  const onClose = () => void dispatch(closeLandlordSheet());
  function retry() {
    onClose();
    // Members may leave a form before its save is refused, and be in the next one by then.
    if (form && refused[form.changes] !== undefined) form.submit();
    else void dispatch(updatePM(refused));
  }
  return (
    <>
      <ConfirmCardSheet show={isFocused && sheet === 'confirm-card'} onConfirmed={retry} onClose={onClose} />
      {/* The network layer runs the step-up when the service asks for it again. */}
      <ConfirmDialog
        show={isFocused && sheet === 'step-up'}
        title="Verify it’s you"
        text="To keep your payments safe, we need to verify you before changing where they go."
        action={{ label: 'Verify and save', onPress: retry }}
        onClose={onClose}
      />
    </>
  );
}
