import { HomeHeader } from '../parts/HomeHeader';
import { HomeList } from '../parts/HomeList';

export default function WalletHome() {
  return (
    <>
      <HomeList>{null}</HomeList>
      <HomeHeader title="Wallet" />
    </>
  );
}
