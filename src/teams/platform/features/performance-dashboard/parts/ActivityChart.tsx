/*
 * Draws the sliced activity in a `ChartArea`, which supplies the width once it is known. Press
 * lines and request bars span the same width, so a line stands among the bars of its own time. The
 * lines come first, so the bars are painted over them.
 */
import { Secondary } from '@kit/screen/text';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { View } from 'react-native';
import { Line, Rect } from 'react-native-svg';
import type { Activity } from '../activity';
import { ChartArea } from './ChartArea';

/**
 * Bars use at most 80 of this, which leaves 8 free above the tallest.
 */
const HEIGHT = 88;

/** Requests over time as bars, with a line wherever a tab was pressed. */
export function ActivityChart({ activity: { requests, presses, seconds } }: { activity: Activity }) {
  const { color } = useZelkTheme().newTheme;
  // At least 1, so slices without requests don't divide by zero. With a maximum of 10, a count of
  // 5 gives a bar 40 high that starts at y = 48.
  const most = Math.max(...requests, 1);
  const total = requests.reduce((sum, count) => sum + count, 0);
  return (
    <View style={{ gap: 6 }}>
      <ChartArea
        summary={`${total} requests and ${presses.length} opened tabs in ${seconds} seconds`}
        height={HEIGHT}
        draw={(width) => {
          // A width of 300 and 30 slices give steps of 10, with bars 8 wide. Lines are kept 1 away
          // from both edges so that their stroke isn't cut off.
          const step = width / requests.length;
          return (
            <>
              {presses.map((place, index) => (
                <Line
                  key={index}
                  x1={1 + place * (width - 2)}
                  x2={1 + place * (width - 2)}
                  y1={0}
                  y2={HEIGHT}
                  stroke={color['element/foreground/contour/outline']}
                  strokeWidth={1.5}
                />
              ))}
              {requests.map((count, slice) => (
                <Rect
                  key={slice}
                  x={slice * step + 1}
                  y={HEIGHT - (count / most) * (HEIGHT - 8)}
                  width={step - 2}
                  height={(count / most) * (HEIGHT - 8)}
                  rx={2}
                  fill={color['visual/accent/accent-primary']}
                />
              ))}
            </>
          );
        }}
      />
      <Secondary.Xs>{`${seconds} seconds. Lines stand where a tab was pressed.`}</Secondary.Xs>
    </View>
  );
}
