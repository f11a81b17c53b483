import { HomeHeader } from '../parts/HomeHeader';
import { HomeList } from '../parts/HomeList';

export function CatalogHome() {
  return (
    <>
      <HomeList>{null}</HomeList>
      <HomeHeader title="Hello" />
    </>
  );
}
