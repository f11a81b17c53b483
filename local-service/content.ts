import type { ContentField } from './kit/content.ts';
import { homeContentFields } from './subsystems/content-home/content.ts';
import { startContent } from './subsystems/start/content.ts';

/** Every root field that the content service knows. A subsystem adds one line. */
export const contentFields: ContentField[] = [...startContent, ...homeContentFields];
