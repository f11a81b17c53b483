import { Markdown } from '@app/teams/platform/features/content/markdown/Markdown';
import type {
  CollaborationPageDisplayInfo,
  CollaborationRecord,
  GuestLetterDisplayVariant,
} from '@core/features/member-day/types';
import { ButtonLink } from '@kit/controls/buttons/ButtonLink';
import { Thumbnail } from '@kit/controls/thumbnails/Thumbnail';
import { CoreImageSvg } from '@kit/images/CoreImageSvg';
import { Secondary, Strong } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { useZelkTheme } from '@kit/theme/ThemeProvider';
import { Heading } from '@kit/typography/families';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';

interface GuestLetterProps {
  collaboratorId: string;
  collaboratorName?: string;
  pageDisplayInfo: CollaborationPageDisplayInfo;
  /** A has the guest's name below the letter, B above it. */
  variant: GuestLetterDisplayVariant;
}

function GuestLetter({ collaboratorId, collaboratorName, pageDisplayInfo, variant }: GuestLetterProps) {
  const { guestLetter, guestSignature, guestTitle, guestImageUrl } = pageDisplayInfo;
  if (!guestLetter) return null;
  const guest = (
    <View style={styles.guest}>
      {guestImageUrl && <Thumbnail variant="image" size="lg" src={guestImageUrl} />}
      <View style={styles.guestTexts}>
        <Strong.Xxs>{guestSignature ?? collaboratorName}</Strong.Xxs>
        <Secondary.Sm>{guestTitle}</Secondary.Sm>
      </View>
    </View>
  );
  return (
    <Box gap="between-md" testID={`guest-letter-${collaboratorId}`}>
      <Heading.Sm>{collaboratorName ? `A note from ${collaboratorName}` : 'A note from our guest'}</Heading.Sm>
      {variant === 'B' && guest}
      <Markdown isEditorial>{guestLetter}</Markdown>
      {variant === 'A' && guest}
    </Box>
  );
}

export const CollaboratorNotes = ({ data }: { data: CollaborationRecord }) => (
  <GuestLetter
    variant="A"
    collaboratorId={data.id}
    collaboratorName={data.collaboratorName}
    pageDisplayInfo={data.pageDisplayInfo}
  />
);

function SvgCeoSignature({ uri }: { uri?: string }) {
  const { contentPrimary } = useZelkTheme();
  return <CoreImageSvg uri={uri} width={215} height={82} color={contentPrimary} />;
}

/** The founder's note as a card, and on a page of its own for reading. */
export function FounderNote({ note, signatureUrl }: { note?: string; signatureUrl?: string }) {
  const reader = useRef<SheetHandle>(null);
  if (!note) return null;
  return (
    <Box bg="action/background/context-container" radius="radius-xl" p="padding-5xl" gap="between-sm">
      <View style={styles.head}>
        <Heading.Sm style={styles.title}>Why we picked them</Heading.Sm>
        <ButtonLink
          content="Read"
          accessibilityLabel="Read the founder’s note"
          onPress={() => reader.current?.open()}
        />
      </View>
      <Markdown>{note}</Markdown>
      <SvgCeoSignature uri={signatureUrl} />
      <SheetPartial
        ref={reader}
        snapPoints={['95%']}
        toolbar={{ mainContent: <Heading.Xs>Why we picked them</Heading.Xs> }}
      >
        <Markdown isEditorial>{note}</Markdown>
        <SvgCeoSignature uri={signatureUrl} />
      </SheetPartial>
    </Box>
  );
}

const styles = StyleSheet.create({
  guest: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  guestTexts: { flexShrink: 1 },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12 },
  title: { flexShrink: 1 },
});
