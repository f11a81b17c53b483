/*
 * Fetches heroes and checklist items by a list of record ids. The answer types are set by hand:
 * graphql only casts the text, so a changed fragment needs the same change in its record type.
 */
import { CHECKLIST_ITEM_FRAGMENT } from '../fragments/checklist-item';
import { HERO_FRAGMENT } from '../fragments/hero';
import { graphql } from '../graphql';
import type { ChecklistItemRecord, HeroRecord } from '../records';

export const CONTENT_CARD_HEROS_QUERY = graphql<{ allHeros: HeroRecord[] }>(`
  query ContentCardHeros($recordId: [ItemId]) {
    allHeros(filter: { id: { in: $recordId } }) {
      id
      ${HERO_FRAGMENT}
    }
  }
`);

export const CONTENT_CARD_LIST_QUERIES = graphql<{ allChecklistItems: ChecklistItemRecord[] }>(`
  query allChecklistItemsQuery($recordId: [ItemId]) {
    allChecklistItems(filter: { id: { in: $recordId } }) {
      id
      ${CHECKLIST_ITEM_FRAGMENT}
    }
  }
`);
