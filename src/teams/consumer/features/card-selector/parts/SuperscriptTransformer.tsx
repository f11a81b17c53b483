import { convertIntegerToSuperscript } from '@core/services/text/superscript';
import { SECONDARY_COLOR, Secondary } from '@kit/screen/text';
import type { ColorToken } from '@kit/theme/color-tokens';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { getAdjustedFontSize } from '@kit/typography/text-scale';
import { Text } from 'react-native';

const FOOTNOTE_MARKER = /\{\{([^}]+)\}\}/;

const raiseDigits = (marker: string) =>
  marker.replace(/\d+/g, (digits) => convertIntegerToSuperscript(Number(digits)) ?? digits);

/** Draws "Earn 3X{{1}}" with a raised 1. Place it inside a text component, whose font it inherits. */
export function SuperscriptTransformer({ text, color }: { text?: string | null; color: ColorToken }) {
  const style = { fontSize: getAdjustedFontSize(11), color: useZelkTheme().newTheme.color[color] };
  return (
    <Text>
      {(text ?? '').split(FOOTNOTE_MARKER).map((piece, index) =>
        index % 2 === 0 ? (
          piece
        ) : (
          <Text key={index} style={style}>
            {raiseDigits(piece)}
          </Text>
        ),
      )}
    </Text>
  );
}

export const SmallPrint = ({ text }: { text?: string | null }) =>
  text ? (
    <Secondary.Xs>
      <SuperscriptTransformer text={text} color={SECONDARY_COLOR} />
    </Secondary.Xs>
  ) : null;
