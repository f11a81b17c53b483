import { LAYOUT } from '../tokens/sizes';

/** A page's content column: side margins on phones, centered and capped in width on larger screens. */
export const pageColumn = {
  width: '100%',
  maxWidth: LAYOUT.maxWidth.compact,
  alignSelf: 'center',
  paddingHorizontal: LAYOUT.body['margin-standard'],
} as const;

/** The space below a page's last item. */
export const PAGE_END_PADDING = 24;
