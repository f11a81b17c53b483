export { default } from './OfferCarousel';
