/*
 * Selects an editorial block with its route and two separate lists, since web and app editorials
 * have different fields.
 */
import { EDITORIAL_FRAGMENT } from './editorial';
import { ROUTE_FRAGMENT } from './route';
import { WEB_EDITORIAL_FRAGMENT } from './web-editorial';

export const ZFY_EDITORIAL_FRAGMENT = `
  ... on ZfyEditorialRecord {
    id
    _modelApiKey
    title
    ctaRoute { ${ROUTE_FRAGMENT} }
    ctaText
    webEditorials { ${WEB_EDITORIAL_FRAGMENT} }
    appEditorials { ${EDITORIAL_FRAGMENT} }
  }
`;
