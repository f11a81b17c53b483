import { Body } from '../../typography/families';
import type { TextMeasureProps } from './TextMeasure';

/** The browser tells no lines; the text hugs its only line, so its own width is the line's. */
export function TextMeasure({ text, onMeasure }: TextMeasureProps) {
  return (
    <Body.Xs onLayout={({ nativeEvent }) => onMeasure(nativeEvent.layout.width + 1)} style={{ flexShrink: 0 }}>
      {text}
    </Body.Xs>
  );
}
