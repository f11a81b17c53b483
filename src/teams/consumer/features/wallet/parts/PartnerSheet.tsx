import { Button } from '@kit/controls/buttons/Button';
import { SECONDARY_COLOR } from '@kit/screen/text';
import { SheetDialog } from '@kit/sheets/SheetDialog';
import { Box } from '@kit/styles/Box';
import { Heading, Label } from '@kit/typography/families';
import { partnerQuestions } from '@platform/partner-sheet';
import { useState, useSyncExternalStore } from 'react';

/** Plays the partners whose kits can't be had here: whoever tries the app presses what they would have answered. */
export function PartnerSheet() {
  const asked = useSyncExternalStore(partnerQuestions.subscribe, partnerQuestions.current);
  // The sheet keeps its words while it slides away.
  const [shown, setShown] = useState(asked);
  if (asked && asked !== shown) setShown(asked);

  return (
    <SheetDialog
      show={asked !== undefined}
      close={() => asked?.settle()}
      accessibilityLabel={shown?.partner}
      testID="partner-sheet"
    >
      <Box gap="between-sm" pt="padding-4xl">
        <Label.Sm color={SECONDARY_COLOR}>{shown?.partner}</Label.Sm>
        <Heading.Sm>{shown?.question}</Heading.Sm>
        <Box gap="between-sm" mt="between-md">
          {Object.entries(shown?.choices ?? {}).map(([choice, text], index) => (
            <Button
              key={choice}
              content={text}
              behavior="fill"
              color={index === 0 ? 'primary' : 'secondary'}
              onPress={() => asked?.settle(choice)}
            />
          ))}
        </Box>
      </Box>
    </SheetDialog>
  );
}
