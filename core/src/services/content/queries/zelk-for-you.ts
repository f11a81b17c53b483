/*
 * Fetches the home feed, either with heroes picked by record id or in a general form without them.
 * Both queries paste the same display block fragment, so the blocks have one form. The size
 * variables are declared by the queries because a GraphQL fragment can't declare its own; they are
 * null unless passed.
 */
import { DISPLAY_BLOCK_FRAGMENT } from '../fragments/display-block';
import { HERO_FRAGMENT } from '../fragments/hero';
import { graphql } from '../graphql';
import type { DisplayBlockRecord, HeroRecord } from '../records';

/** The home feed with the heroes that were chosen for the member. */
export const ZELK_FOR_YOU_QUERY = graphql<{
  zelkForYou: { id: string; blocks?: DisplayBlockRecord[] } | null;
  allHeros: HeroRecord[];
}>(`
  query ZelkForYou($recordId: [ItemId], $width: FloatType = null, $height: FloatType = null) {
    zelkForYou {
      id
      blocks { ${DISPLAY_BLOCK_FRAGMENT} }
    }
    allHeros(filter: { id: { in: $recordId } }) { ${HERO_FRAGMENT} }
  }
`);

/**
 * Takes no $recordId, as it selects no heroes.
 */
export const ZELK_FOR_YOU_GENERAL_QUERY = graphql<{
  zelkForYou: {
    id: string;
    framerWebUrl: string | null;
    framerAppUrl: string | null;
    blocks?: DisplayBlockRecord[];
  } | null;
}>(`
  query GeneralZelkForYou($width: FloatType = null, $height: FloatType = null) {
    zelkForYou {
      id
      framerWebUrl
      framerAppUrl
      blocks { ${DISPLAY_BLOCK_FRAGMENT} }
    }
  }
`);
