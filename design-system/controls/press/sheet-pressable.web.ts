export { Pressable as SheetPressable } from 'react-native';
