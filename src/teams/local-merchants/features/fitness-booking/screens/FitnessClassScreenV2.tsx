/*
 * Shows the page of one class and adds a share button to its header. The class is read here only
 * for the share text; the page itself gets the id and not the record.
 */
import { shareLink } from '@app/shared/links/share-link';
import { useGetFitnessClassByIdQuery } from '@core/features/fitness/requests';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { decodeUriPart } from '@core/services/utilities/decode-uri';
import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { FitnessClassPDP } from '../class-page/FitnessClassPDP';
import { getShareMessage } from '../class-page/share';

export default function FitnessClassScreenV2({ route: { params } }: ScreenProps<'FitnessClassV2'>) {
  const zelkClassId = decodeUriPart(params.zelkClassId);
  // An empty id sends no request, and the page then has no share button.
  const { currentData: fitnessClass } = useGetFitnessClassByIdQuery({ zelkClassId }, { skip: !zelkClassId });
  // Stays undefined until the class has loaded, which keeps the button out of the header.
  const text = fitnessClass && getShareMessage(fitnessClass);

  function share() {
    // The check also narrows the type, as a text exists only together with a loaded class.
    if (text) void shareLink({ title: fitnessClass.title ?? '', text });
  }

  return (
    <ThemeProvider colorOptions={{ context: 'fitness' }}>
      <FitnessClassPDP
        zelkClassId={zelkClassId}
        isForVellora={params.isForVellora ?? false}
        header={{
          leave: 'close',
          action: text && (
            <ButtonIcon icon="share-regular" treatment="ghost" accessibilityLabel="Share" onPress={share} />
          ),
        }}
      />
    </ThemeProvider>
  );
}
