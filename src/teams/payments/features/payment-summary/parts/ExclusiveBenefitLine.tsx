import ZelkIcon from '@kit/icons/ZelkIcon';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Body } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface Props {
  isVelloraExclusive?: boolean;
  isBenefitExclusive?: boolean;
  description: ReactNode;
}

export function ExclusiveBenefitLine({ isVelloraExclusive, isBenefitExclusive, description }: Props) {
  const { velloraAccent, contentTertiary } = useZelkTheme();
  const color = isVelloraExclusive ? velloraAccent : contentTertiary;
  return (
    <View style={styles.line}>
      {(isVelloraExclusive || isBenefitExclusive) && (
        <ZelkIcon name={isVelloraExclusive ? 'vellora' : 'zelk-logo'} size={16} color={color} />
      )}
      {typeof description === 'string' ? (
        <Body.Xs numberOfLines={1} style={[styles.text, { color }]}>
          {description}
        </Body.Xs>
      ) : (
        description
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: 4 },
  text: { flexShrink: 1 },
});
