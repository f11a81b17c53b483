import { ButtonIcon } from '@kit/controls/buttons/ButtonIcon';

export function HeaderButton({ icon, label, onPress }: { icon: string; label: string; onPress: () => void }) {
  return (
    <ButtonIcon
      icon={icon}
      treatment="ghost"
      color="harmony"
      size="medium"
      accessibilityLabel={label}
      onPress={onPress}
    />
  );
}
