/*
 * Frames a section with a heading, an optional note and its contents.
 */
import { Secondary } from '@kit/screen/text';
import { Card } from '@kit/surfaces/cards/Card';
import { Heading } from '@kit/typography/families';
import type { ReactNode } from 'react';
import { View } from 'react-native';

/** A titled card of the dashboard. */
export function Panel({ title, note, children }: { title: string; note?: string; children: ReactNode }) {
  // Heading and note have a View of their own, so their small gap stays apart from the card's
  // spacing.
  return (
    <Card>
      <View style={{ gap: 2 }}>
        <Heading.Xs>{title}</Heading.Xs>
        {note && <Secondary.Xs>{note}</Secondary.Xs>}
      </View>
      {children}
    </Card>
  );
}
