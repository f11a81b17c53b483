import type { FitnessClassRecord } from '@core/features/fitness/types';
import { Box } from '@kit/styles/Box';
import { Heading, Paragraph } from '@kit/typography/families';
import { formatClassStart } from '../class-time';

const SUBTITLE_COLOR = 'element/foreground/content/on-surface-alternate';

/** What the seat belongs to: class, instructor, studio and time. */
export function ClassDetails({ fitnessClass }: { fitnessClass: FitnessClassRecord }) {
  const { title, instructor, locationName } = fitnessClass;
  if (!title) return null;
  const start = formatClassStart(fitnessClass, 'ddd, D MMM • h:mm A z');
  const lines = [[instructor?.name, locationName].filter(Boolean).join(' • '), start];
  return (
    <Box gap="between-3xs" flexShrink={1}>
      <Heading.Xs>{title}</Heading.Xs>
      {lines.map(
        (line) =>
          line && (
            <Paragraph.Md key={line} color={SUBTITLE_COLOR}>
              {line}
            </Paragraph.Md>
          ),
      )}
    </Box>
  );
}
