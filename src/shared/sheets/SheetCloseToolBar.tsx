import { ButtonIconCore } from '@kit/controls/buttons/ButtonIcon';
import { ToolbarElevated } from '@kit/surfaces/toolbar/ToolbarElevated';
import { Heading } from '@kit/typography/families';
import { StyleSheet } from 'react-native';

export const SheetCloseToolBar = ({ title, onClose }: { title?: string; onClose: () => void }) => (
  <ToolbarElevated
    alignment="centered"
    style={styles.toolbar}
    hasBorder={false}
    hasBackground={false}
    mainContent={
      title && (
        <Heading.Xs numberOfLines={2} style={styles.title}>
          {title}
        </Heading.Xs>
      )
    }
    actionLeft={
      <ButtonIconCore
        icon="x-regular"
        size="small"
        color="harmony"
        treatment="solid"
        accessibilityLabel="Close"
        accessibilityHint="Double tap to close this sheet"
        onPress={onClose}
      />
    }
  />
);

const styles = StyleSheet.create({
  toolbar: { position: 'relative', paddingTop: 0 },
  title: { textAlign: 'center' },
});
