// The controls that screens use by name. What exists twice in the kit (the older check box, back button and
// "Continue" buttons, the rules for colors and sizes) stays in its own module.
export { Badge, type BadgeProps } from './badges/Badge';
export { Button, type ButtonProps } from './buttons/Button';
export { ButtonIcon, type ButtonIconProps } from './buttons/ButtonIcon';
export { ButtonLink, type ButtonLinkProps } from './buttons/ButtonLink';
export { ButtonProfile, type ButtonProfileProps } from './buttons/ButtonProfile';
export { CopyToClipboardButton } from './buttons/CopyToClipboardButton';
export { PressableWrapper, type PressableWrapperProps } from './buttons/PressableWrapper';
export { ChipAssist } from './chips/ChipAssist';
export { ChipFilter } from './chips/ChipFilter';
export { ChipGroup } from './chips/ChipGroup';
export { ChipInput } from './chips/ChipInput';
export { ChipMenu } from './chips/ChipMenu';
export { ChipMenuCore } from './chips/ChipMenuCore';
export { ChipSelect } from './chips/ChipSelect';
export { ChipSelection } from './chips/ChipSelection';
export { ContextMenu, type ContextMenuProps } from './menus/ContextMenu';
export { ItemCheckbox, ItemRadio, ItemSelect, ItemToggle } from './menus/choice-items';
export { ItemAction } from './menus/ItemAction';
export type { MenuOption } from './menus/MenuOptionItem';
export { BackButton, type BackButtonProps } from './navigation-buttons/BackButton';
export { ButtonNavigation, type ButtonNavigationProps } from './navigation-buttons/ButtonNavigation';
export { FloatingBackButton } from './navigation-buttons/FloatingBackButton';
export { FloatingButton } from './navigation-buttons/FloatingButton';
export { Accordion, AccordionItem, type AccordionItemProps } from './older/Accordion';
export { AddToMobileWallet } from './older/AddToMobileWallet';
export { Block } from './older/Block';
export { CheckmarkIcon } from './older/CheckmarkIcon';
export { CoreButton, type CoreButtonProps } from './older/CoreButton';
export { CorePill } from './older/CorePill';
export { CoreTextInput, TEXT_INPUT_ICON_TOP_MARGIN, TextInput } from './older/CoreTextInput';
export { CustomSwitch } from './older/CustomSwitch';
export { DropdownInput } from './older/DropdownInput';
export { ModalSelect, SelectedItemLabel, SelectOptionLeftContainer } from './older/ModalSelect';
export { Pill } from './older/Pill';
export { RadioButton } from './older/RadioButton';
export { Switch } from './older/Switch';
export { TextButton } from './older/TextButton';
export { Touchable } from './older/Touchable';
export { default as ZelkMenu, ZelkMenuLabel, ZelkMenuView } from './older/ZelkMenu';
export { IconLockup } from './rows/IconLockup';
export { InteractiveRow, type InteractiveRowProps } from './rows/InteractiveRow';
export { InteractiveRowChin } from './rows/InteractiveRowChin';
export { InteractiveRowMiddleContent } from './rows/InteractiveRowMiddleContent';
export { InteractiveRowTrailingText } from './rows/InteractiveRowTrailingText';
export { ListItem, type ListItemProps } from './rows/ListItem';
export { Checkbox, type CheckboxProps } from './selection/Checkbox';
export { default as CheckboxThumbnail } from './selection/CheckboxThumbnail';
export { Radio, type RadioProps } from './selection/Radio';
export { default as RadioThumbnail } from './selection/RadioThumbnail';
export { Toggle, type ToggleProps } from './selection/Toggle';
export { ComboBox } from './selects/ComboBox';
export { SelectBox } from './selects/SelectBox';
export { SelectTile } from './selects/SelectTile';
export { SelectTileGroup } from './selects/SelectTileGroup';
export { DefaultListSkeleton } from './skeletons/DefaultListSkeleton';
export {
  GenericSuccessBody,
  GenericSuccessHeading,
  GenericSuccessImage,
  GenericSuccessNotice,
  GenericSuccessScrollView,
} from './skeletons/generic-success';
export { Skeleton, type SkeletonProps } from './skeletons/Skeleton';
export { withInteractionSkeleton } from './skeletons/with-interaction-skeleton';
export { LoaderTripleDot } from './steppers/LoaderTripleDot';
export { LocationSwitch } from './steppers/LocationSwitch';
export { ProgressBar } from './steppers/ProgressBar';
export { Slider } from './steppers/Slider';
export { Stepper } from './steppers/Stepper';
export { ButtonSegmented } from './switches/ButtonSegmented';
export { ButtonSwitch, type ButtonSwitchOption } from './switches/ButtonSwitch';
export { TextEntry } from './text-entries/TextEntry';
export type { TextEntryProps } from './text-entries/TextEntryBase';
export { TextEntryCard } from './text-entries/TextEntryCard';
export { TextEntryCurrency } from './text-entries/TextEntryCurrency';
export { TextEntryEmail } from './text-entries/TextEntryEmail';
export { TextEntryPassword } from './text-entries/TextEntryPassword';
export { TextEntryPhone } from './text-entries/TextEntryPhone';
export { TextEntrySearch } from './text-entries/TextEntrySearch';
export { TextEntryWholeNumber } from './text-entries/TextEntryWholeNumber';
export { AlertDot } from './thumbnails/AlertDot';
export { Avatar, type AvatarProps } from './thumbnails/Avatar';
export { AvatarGroup } from './thumbnails/AvatarGroup';
export { StackedTiltedThumbnails } from './thumbnails/StackedTiltedThumbnails';
export { Thumbnail, type ThumbnailProps } from './thumbnails/Thumbnail';
export { ThumbnailFan, ThumbnailStack } from './thumbnails/ThumbnailStack';
