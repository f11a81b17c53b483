import {
  CONCIERGE_COMPOSER_KEYBOARD_OFFSET,
  ExternalConciergeComposer,
} from '@concierge/composer/ExternalConciergeComposer';
import { usePageEndPadding } from '@kit/screen/Page';
import { PAGE_END_PADDING } from '@kit/screen/page-layout';
import { Box } from '@kit/styles/Box';
import { useCloseRequest } from '@platform/close-request/use-close-request';
import type { ComponentProps } from 'react';
import { ConciergeHostWrapper } from './ConciergeHostWrapper';

export default function ConciergeBarComposer(props: ComponentProps<typeof ExternalConciergeComposer>) {
  const paddingBottom = usePageEndPadding() - PAGE_END_PADDING + CONCIERGE_COMPOSER_KEYBOARD_OFFSET;
  useCloseRequest(true, props.onClose);
  return (
    <ConciergeHostWrapper>
      <Box px="padding-3xl" pt="padding-md" bg="element/background/section" style={{ paddingBottom }}>
        <ExternalConciergeComposer {...props} />
      </Box>
    </ConciergeHostWrapper>
  );
}
