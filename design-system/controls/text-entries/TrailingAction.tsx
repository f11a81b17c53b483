import type { IconToken } from '../../icons/icon-token';
import { ButtonIcon } from '../buttons/ButtonIcon';

export interface EntryActionRight {
  icon?: IconToken;
  onPress?: () => void;
  accessibilityButtonLabel?: string;
  /** It empties the field, which gets the focus back. */
  isClear?: boolean;
}

export interface TrailingActionProps {
  /** Tells a screen reader's member which of a form's crosses this is. */
  fieldName?: string;
  isOff: boolean;
  isCompact: boolean;
  isDisabled: boolean;
  own?: EntryActionRight;
  secret?: { noun: string; isShown: boolean; onToggle: () => void };
  canClear: boolean;
  onClear: () => void;
}

/** Tab goes from field to field; the keyboard has its own ways to empty one. */
const OUT_OF_TAB_ORDER = -1;

/** At most one button at the end of a field: the caller's, the password's eye or the cross that clears. */
export function TrailingAction({
  fieldName,
  isOff,
  isCompact,
  isDisabled,
  own,
  secret,
  canClear,
  onClear,
}: TrailingActionProps) {
  const look = {
    accessibilityHint: fieldName,
    treatment: 'ghost',
    color: 'secondary',
    size: isCompact ? 'XS' : 'small',
    style: { paddingHorizontal: 0, alignSelf: 'center' },
  } as const;

  if (isOff) return null;
  if (own?.icon && !isDisabled) {
    const label = own.accessibilityButtonLabel ?? 'Action';
    return (
      <ButtonIcon
        {...look}
        icon={own.icon}
        accessibilityLabel={label}
        tabIndex={own.isClear ? OUT_OF_TAB_ORDER : undefined}
        onPress={own.onPress}
      />
    );
  }
  if (secret) {
    return (
      <ButtonIcon
        {...look}
        icon={secret.isShown ? 'eye-close-bold' : 'eye-bold'}
        accessibilityLabel={`${secret.isShown ? 'Hide' : 'Show'} ${secret.noun}`}
        isDisabled={isDisabled}
        onPress={secret.onToggle}
      />
    );
  }
  if (!canClear) return null;
  return (
    <ButtonIcon
      {...look}
      icon="x-circle-fill"
      accessibilityLabel="Clear text"
      tabIndex={OUT_OF_TAB_ORDER}
      onPress={onClear}
    />
  );
}
