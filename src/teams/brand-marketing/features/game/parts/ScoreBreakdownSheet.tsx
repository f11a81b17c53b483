import type { RoundResult, SundrelStaticContent } from '@core/features/game/types';
import { Secondary } from '@kit/screen/text';
import type { SheetHandle } from '@kit/sheets/core/types';
import { SheetPartial } from '@kit/sheets/SheetPartial';
import { Box } from '@kit/styles/Box';
import { Heading } from '@kit/typography/families';
import type { Ref } from 'react';
import { getSectionContent } from '../rules';
import { RoundCard } from './answers';

interface Props {
  ref: Ref<SheetHandle>;
  results: RoundResult[];
  content?: SundrelStaticContent;
}

export function ScoreBreakdownSheet({ ref, results, content }: Props) {
  const title = getSectionContent(content, 'your_answers_header')?.title ?? 'Your answers';
  return (
    <SheetPartial ref={ref} toolbar={{ mainContent: <Heading.Xs>{title}</Heading.Xs> }}>
      <Box gap="between-lg" pb="padding-5xl">
        {results.map((result, index) => (
          <RoundCard key={result.id} result={result} index={index} />
        ))}
        <Secondary.Sm>{getSectionContent(content, 'score_breakdown_footer')?.title}</Secondary.Sm>
      </Box>
    </SheetPartial>
  );
}
