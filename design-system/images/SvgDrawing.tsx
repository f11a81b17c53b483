import type { ComponentType } from 'react';
import type { ColorValue, StyleProp, ViewStyle } from 'react-native';
import { SvgUri, SvgXml } from 'react-native-svg';
import { SvgCss } from 'react-native-svg/css';

export interface SvgDrawingProps {
  /** The drawing itself; without it the renderer loads the address on its own. */
  text?: string;
  uri: string;
  width?: number | string;
  height?: number | string;
  color?: ColorValue;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

export function SvgDrawing({ text, uri, ...rest }: SvgDrawingProps) {
  if (!text) return <SvgUri uri={uri} {...(rest as object)} />;
  const Renderer = (text.includes('<style') ? SvgCss : SvgXml) as ComponentType<{ xml: string }>;
  return <Renderer xml={text} {...rest} />;
}
