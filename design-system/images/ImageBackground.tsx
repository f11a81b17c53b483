import type { ReactNode } from 'react';
import { type ImageStyle, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CoreImage, type CoreImageProps } from './CoreImage';

export interface ImageBackgroundProps extends Omit<CoreImageProps, 'style' | 'children'> {
  style?: StyleProp<ViewStyle>;
  imageStyle?: StyleProp<ImageStyle>;
  children?: ReactNode;
}

export function ImageBackground({ style, imageStyle, children, ...rest }: ImageBackgroundProps) {
  return (
    <View style={style}>
      <CoreImage {...rest} style={[StyleSheet.absoluteFill, imageStyle]} />
      {children}
    </View>
  );
}
