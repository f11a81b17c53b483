import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';
import type { ToolbarElevatedProps } from '@kit/surfaces/toolbar/types';
import { Heading } from '@kit/typography/families';

/** For a sheet that opened over another one: its button leads back there. */
export const sheetToolbar = (title: string, onBack: () => void): ToolbarElevatedProps => ({
  mainContent: <Heading.Xs>{title}</Heading.Xs>,
  actionLeft: (
    <ButtonIcon
      size="small"
      treatment="ghost"
      color="material"
      icon="arrow-left-regular"
      accessibilityLabel="Back"
      onPress={onBack}
    />
  ),
});
