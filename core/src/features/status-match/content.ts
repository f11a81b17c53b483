/*
 * Asks the content service for the partners' status match programs and hands them to callers as a
 * query result. The fragments are plain strings nested into one another and finally into the
 * single query, so a field added to one is asked for wherever that string is used. The result
 * types are written by hand: a new field has to be added to the string and to its type.
 */
import { EDITORIAL_TEXT_RECORD_FRAGMENT } from '@core/services/content/fragments/editorial-text';
import { ICON_LIST_ITEM_BLOCK_FRAGMENT } from '@core/services/content/fragments/icon-list-item-block';
import { TILE_FRAGMENT } from '@core/services/content/fragments/tile';
import { graphql } from '@core/services/content/graphql';
import { useContentQuery } from '@core/services/content/use-content-query';
import type { ActivationStep, StatusMatchVariant } from './types';

export const STATUS_MATCH_IMAGE_FRAGMENT = `
  url
  responsiveImage(imgixParams: { auto: format, fit: clip, w: 200, h: 200 }) { alt width height src }
`;

/**
 * An inline fragment, because `content` mixes two kinds of record. `_modelApiKey` is there to tell
 * them apart in the answer.
 */
export const BENEFITS_BLOCK_RECORD_FRAGMENT = `
  ... on BenefitsBlockRecord {
    id
    _modelApiKey
    topBenefits { ${ICON_LIST_ITEM_BLOCK_FRAGMENT} }
    additionalBenefitsText
    additionalBenefits { ${ICON_LIST_ITEM_BLOCK_FRAGMENT} }
    bottomBenefit
    separatorText
  }
`;

export const STATUS_MATCH_VARIANT_FRAGMENT = `
  title
  partnerTier
  image { ${STATUS_MATCH_IMAGE_FRAGMENT} }
  statusChallengeImage { alt url }
  logoLight { alt url }
  logoDark { url }
  isTransferRequired
  statusMatchCtaActive
  statusMatchCtaPending
  statusMatchDescriptionActive
  statusMatchDescriptionPending
  statusMatchName
  statusMatchTitleActive
  statusMatchTitlePending
  statusMatchImageActive { ${STATUS_MATCH_IMAGE_FRAGMENT} }
  statusMatchImagePending { ${STATUS_MATCH_IMAGE_FRAGMENT} }
  content { ${EDITORIAL_TEXT_RECORD_FRAGMENT} ${BENEFITS_BLOCK_RECORD_FRAGMENT} }
  statusMatchTilesPending { ${TILE_FRAGMENT} }
  confirmationText
  dynamicValues
`;

/**
 * The content spells the key `lpid`, while options and details in `./types` have `lpId`.
 */
export interface StatusMatchProgram {
  lpid: string;
  description: string;
  steps: ActivationStep[];
  variants: StatusMatchVariant[];
}

export const STATUS_MATCH_PROGRAMS_QUERY = graphql<{ allStatusMatchPrograms: StatusMatchProgram[] }>(`
  query StatusMatchPrograms {
    allStatusMatchPrograms {
      lpid
      description
      steps { id title icon { url } }
      variants { ${STATUS_MATCH_VARIANT_FRAGMENT} }
    }
  }
`);

/** Every partner's match, in the shape that `QueryView` reads. */
export function useStatusMatchPrograms() {
  const { data, error, loading, refetch } = useContentQuery(STATUS_MATCH_PROGRAMS_QUERY, { useCache: true });
  // `isError` and `isSuccess` are derived separately, so an error beside data makes both true.
  return {
    currentData: data?.allStatusMatchPrograms,
    isError: Boolean(error),
    error,
    isFetching: loading,
    isSuccess: data !== undefined,
    refetch,
  };
}
