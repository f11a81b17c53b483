export const DiningPartyDetailsEvents = {
  PARTY_DETAILS_SHEET_SEARCH_CLICKED: 'party-details-sheet-search-clicked',
  PARTY_DETAILS_SHEET_CLOSED: 'party-details-sheet-closed',
} as const;
