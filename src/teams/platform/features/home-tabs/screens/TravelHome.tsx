import { HomeHeader } from '../parts/HomeHeader';
import { HomeList } from '../parts/HomeList';

export default function TravelHome() {
  return (
    <>
      <HomeList>{null}</HomeList>
      <HomeHeader title="Travel" />
    </>
  );
}
