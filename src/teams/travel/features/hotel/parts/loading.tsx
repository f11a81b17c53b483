import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { Box } from '@kit/styles/Box';

export const LoadingRooms = () => (
  <LoadingState label="Loading rooms">
    {[1, 2].map((room) => (
      <Box key={room} gap="between-md">
        <Skeleton height={96} borderRadius={16} />
        <Skeleton width="70%" height={18} />
        <Skeleton width="45%" height={14} />
      </Box>
    ))}
  </LoadingState>
);

export const LoadingHotel = () => (
  <LoadingState label="Loading the hotel">
    <Skeleton height={140} borderRadius={16} />
    <Skeleton height={90} borderRadius={16} />
  </LoadingState>
);
