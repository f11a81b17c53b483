/*
 * Holds two queries for the status levels, both in rising order of `statusThreshold` and with the
 * same result type. The first takes its fields from the shared fragment.
 */
import { SHEET_FRAGMENT } from '@core/services/content/fragments/sheet';
import { STATUS_LEVEL_FRAGMENT } from '@core/services/content/fragments/status-level';
import { graphql } from '@core/services/content/graphql';
import type { StatusLevelRecord } from '@core/services/content/records';

export interface AllStatusLevels {
  allStatusLevels?: StatusLevelRecord[] | null;
}

export const ALL_STATUS_LEVELS = graphql<AllStatusLevels>(`
  query GetAllStatuses {
    allStatusLevels(orderBy: statusThreshold_ASC) { ${STATUS_LEVEL_FRAGMENT} }
  }
`);

/**
 * Spells out its fields, down to the icon, page and sheet of each benefit. The operation name is
 * the same as above, so the name alone does not tell the two apart.
 */
export const ALL_STATUS_LEVELS_WITH_BENEFITS = graphql<AllStatusLevels>(`
  query GetAllStatuses {
    allStatusLevels(orderBy: statusThreshold_ASC) {
      _modelApiKey
      id
      order
      position
      statusName
      displayName
      statusThreshold
      statusThresholdSpend
      benefits {
        id
        benefitName
        sheetOrPage
        icon { url responsiveImage { src width } }
        page { id slug }
        sheet { ${SHEET_FRAGMENT} }
        showNewBadge
      }
    }
  }
`);
