import { ROUTE_FRAGMENT } from './route';

export const HERO_FRAGMENT = `
  ... on HeroRecord {
    _modelApiKey
    id
    heroType
    title
    description
    disclaimer
    ctaText
    minimumAppVersion
    cta { ${ROUTE_FRAGMENT} }
    backgroundColor { hex }
    background {
      url
      responsiveImage(imgixParams: { fit: crop, h: 380, w: 960, auto: format }) { src width }
    }
    backgroundMobile {
      url
      responsiveImage(imgixParams: { fit: clip, h: 786, w: 960, auto: format }) { src width }
    }
    badge
    ctaType
    ctaUrl
    visibility
  }
`;
