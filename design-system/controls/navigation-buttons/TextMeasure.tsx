import { Body } from '../../typography/families';

export interface TextMeasureProps {
  text: string;
  onMeasure: (width: number) => void;
}

export function TextMeasure({ text, onMeasure }: TextMeasureProps) {
  return <Body.Xs onTextLayout={({ nativeEvent }) => onMeasure(nativeEvent.lines[0]?.width ?? 0)}>{text}</Body.Xs>;
}
