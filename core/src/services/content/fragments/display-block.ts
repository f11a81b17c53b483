import { ZFY_EDITORIAL_FRAGMENT } from './zfy-editorial';
import { ZFY_SECTION_FRAGMENT } from './zfy-section';

/** A query that contains this declares `$width` and `$height`, as for the editorials inside. */
export const DISPLAY_BLOCK_FRAGMENT = `
  ... on DisplayBlockRecord {
    id
    _modelApiKey
    display
    sections {
      ${ZFY_SECTION_FRAGMENT}
      ${ZFY_EDITORIAL_FRAGMENT}
    }
  }
`;
