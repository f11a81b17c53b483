import { ConfirmDialog } from '@app/shared/sheets/ConfirmDialog';
import { useAppDispatch } from '@core/features/store/hooks';
import { useIsFocused } from '@react-navigation/native';
import { useSelector } from 'react-redux';
import { ConfirmCardSheet } from './ConfirmCardSheet';
import { closeLandlordSheet, selectLandlordSheet } from './state';

/** The sheets that a refused landlord save opens. `onRetry` sends that save again. */
export function LandlordSheets({ onRetry }: { onRetry: () => void }) {
  const dispatch = useAppDispatch();
  const sheet = useSelector(selectLandlordSheet);
  const isFocused = useIsFocused();
  const onClose = () => void dispatch(closeLandlordSheet());
  function retry() {
    onClose();
    onRetry();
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
