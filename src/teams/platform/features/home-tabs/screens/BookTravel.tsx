export { TravelTab as default } from '@app/teams/travel/features/travel-home/TravelTab';
