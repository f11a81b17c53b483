/*
 * Turns a block's body setting into the most lines its headline, details and description may take.
 */
import type { BlockBodySetting } from './types';

const lines = (headlineMaxLines: number, detailsMaxLines: number, descriptionMaxLines: number) => ({
  headlineMaxLines,
  detailsMaxLines,
  descriptionMaxLines,
});

const DEFAULT_LIMITS = lines(1, 1, 2);

const LIMITS: Record<BlockBodySetting, typeof DEFAULT_LIMITS> = {
  HEADLINE_1_DESCRIPTION_2: lines(1, 0, 2),
  HEADLINE_2_DESCRIPTION_1: lines(2, 0, 1),
  HEADLINE_1_DETAILS_1_DESCRIPTION_2: lines(1, 1, 2),
};

interface BodySettings {
  useBlockBodySetting?: boolean;
  blockBodySetting?: BlockBodySetting;
}

/**
 * The setting counts only while useBlockBodySetting is on; otherwise, or without a table entry,
 * the limits are 1, 1 and 2.
 */
export const getBlockBodyLineLimits = ({ useBlockBodySetting, blockBodySetting }: BodySettings) =>
  (useBlockBodySetting && blockBodySetting && LIMITS[blockBodySetting]) || DEFAULT_LIMITS;
