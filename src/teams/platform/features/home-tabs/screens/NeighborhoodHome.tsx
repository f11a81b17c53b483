import { HomeHeader } from '../parts/HomeHeader';
import { HomeList } from '../parts/HomeList';

export default function NeighborhoodHome() {
  return (
    <>
      <HomeList>{null}</HomeList>
      <HomeHeader title="Nearby" />
    </>
  );
}
