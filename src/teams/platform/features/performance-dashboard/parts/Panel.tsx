import { Card } from '@kit/surfaces/cards/Card';
import { Body, Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { View } from 'react-native';

/** A titled card of the dashboard. */
export function Panel({ title, note, children }: { title: string; note?: string; children: ReactNode }) {
  return (
    <Card>
      <View style={{ gap: 2 }}>
        <Heading.Xs>{title}</Heading.Xs>
        {note && <Body.Xs color="element/foreground/content/on-surface-alternate">{note}</Body.Xs>}
      </View>
      {children}
    </Card>
  );
}
