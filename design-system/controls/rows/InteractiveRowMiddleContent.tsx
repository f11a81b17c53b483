import { StyleSheet, View } from 'react-native';
import { useZelkTheme } from '../../theme/ThemeProvider';
import type { ContentToken } from '../../tokens/sizes';
import { useHasLargerText } from '../../typography/larger-text';
import { InteractiveRowAction, type RowActionDescription } from './InteractiveRowAction';
import { InteractiveRowBody, type RowBodyDescription } from './InteractiveRowBody';
import { InteractiveRowHeader, type RowHeaderDescription } from './InteractiveRowHeader';

export interface MiddleContentDescription {
  header?: RowHeaderDescription;
  body?: RowBodyDescription;
  action?: RowActionDescription;
  height?: ContentToken;
  minHeight?: ContentToken;
  hasStaticContentHeight?: boolean;
}

export function InteractiveRowMiddleContent({
  header,
  body,
  action,
  height,
  minHeight,
  hasStaticContentHeight = false,
}: MiddleContentDescription) {
  const { dimensions, space } = useZelkTheme().newTheme;
  const hasLargerText = useHasLargerText();
  const least = height ?? minHeight;
  const size = least && { [height && !hasLargerText ? 'height' : 'minHeight']: dimensions[least] };

  return (
    <View style={[styles.middle, { gap: space.between['between-xs'] }, size]}>
      {(header || body) && (
        <View>
          {header && <InteractiveRowHeader {...header} />}
          {body && (
            <View
              style={{
                paddingTop: header ? space.padding['padding-xs'] : 0,
                minHeight: hasStaticContentHeight ? dimensions['content-md'] : undefined,
              }}
            >
              <InteractiveRowBody {...body} />
            </View>
          )}
        </View>
      )}
      {action && <InteractiveRowAction {...action} />}
    </View>
  );
}

const styles = StyleSheet.create({ middle: { justifyContent: 'center' } });
