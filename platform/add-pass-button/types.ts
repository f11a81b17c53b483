import type { ViewProps } from 'react-native';

export interface AddPassButtonProps extends ViewProps {
  onAdd?: () => void;
}
