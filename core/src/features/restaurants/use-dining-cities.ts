import { createSelector } from '@reduxjs/toolkit';
import { useSelector } from 'react-redux';
import { diningCitiesSelector, diningClosestCitySelector, diningCurrentCitySelector, toDiningCity } from './state';

const selectCities = createSelector(
  [
    createSelector([diningCitiesSelector], (cities) => cities?.map(toDiningCity)),
    diningCurrentCitySelector,
    diningClosestCitySelector,
  ],
  (cityList, currentCity, closestCity) => ({ cityList, currentCity, closestCity }),
);

/** `cityList` is undefined until the cities have been loaded. */
export const useDiningCities = () => useSelector(selectCities);
