/*
 * Shows toasts in two ways: as cards drawn straight into the page, with their looks set by props,
 * and as live ones raised by buttons. The live ones come from plain function calls that render
 * nothing themselves, which is why a ToastHost is mounted at the top of the page.
 */
import { View } from 'react-native';
import { Button } from '../../controls/buttons/Button';
import { showErrorBanner, showInfoBanner } from '../../toasts/banners';
import { showToast } from '../../toasts/show-toast';
import { ToastHost } from '../../toasts/ToastHost';
import { ToastView } from '../../toasts/ToastView';
import { Label } from '../../typography/families';
import { Specimen } from '../frame/Specimen';

const nothing = () => {};
/**
 * Only a label, not a button: a press on it belongs to the card, whose `onPress` is set beside it.
 */
const update = (
  <Label.Sm weight="emphasis" style={{ marginLeft: 8 }}>
    {'Update'}
  </Label.Sm>
);

/**
 * The toast calls take one object, while the banner calls take a title and then an optional
 * message. `requireDismiss` is for a toast that waits to be closed, and `animationType` moves one
 * to the bottom. The empty 400 high view at the end adds room to scroll below the buttons.
 */
export default function Toasts() {
  return (
    <>
      <ToastHost />
      <Specimen title="Cards">
        <ToastView title="Autopay is on for January." />
        <ToastView type="positive" title="Your payment is on its way." />
        <ToastView type="negative" heading="Payment not sent" title="Your bank declined it. Try another account." />
        <ToastView type="warning" title="Having trouble connecting. Tap to retry." onPress={nothing} />
        <ToastView
          type="negative"
          title="Please update the app to use this feature."
          rightElement={update}
          onPress={nothing}
        />
        <ToastView
          type="positive"
          heading="Lease renewed"
          title="You earned 5,000 points."
          showClose
          onClose={nothing}
        />
        <ToastView type="negative" heading="Something went wrong" title="Please try again." isRich />
      </Specimen>
      <Specimen title="Shown" isRow>
        <Button
          size="small"
          color="secondary"
          content="Saved"
          onPress={() => showToast({ title: 'Saved', type: 'positive' })}
        />
        <Button
          size="small"
          color="secondary"
          content="At the bottom"
          onPress={() => showToast({ title: 'The split is not even yet.', type: 'warning', animationType: 'BOTTOM' })}
        />
        <Button
          size="small"
          color="secondary"
          content="Until closed"
          onPress={() =>
            showToast({ heading: 'Card frozen', title: 'Unfreeze it in your wallet.', requireDismiss: true })
          }
        />
        <Button
          size="small"
          color="secondary"
          content="Error banner"
          onPress={() => showErrorBanner('No connection', 'Check your network.')}
        />
        <Button
          size="small"
          color="secondary"
          content="Info banner"
          onPress={() => showInfoBanner('You are up to date')}
        />
      </Specimen>
      <View style={{ height: 400 }} />
    </>
  );
}
