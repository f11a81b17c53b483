import { HomeHeader } from '../parts/HomeHeader';
import { HomeList } from '../parts/HomeList';

export default function RentHome() {
  return (
    <>
      <HomeList>{null}</HomeList>
      <HomeHeader title="Rent" />
    </>
  );
}
