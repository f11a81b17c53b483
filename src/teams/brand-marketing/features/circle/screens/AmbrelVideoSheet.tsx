import type { ScreenProps } from '@core/services/navigation/route-params';
import { PageFrame } from '@kit/screen/Page';
import { ZelkSystemBars } from '@kit/surfaces/ZelkSystemBars';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { PostVideo } from '../parts/PostVideo';

/** A post's video on the whole screen. */
export default function AmbrelVideoSheet({ route }: ScreenProps<'AmbrelVideoSheet'>) {
  const { video, blogPost } = route.params;
  return (
    <ThemeProvider colorOptions={{ mode: 'dark' }}>
      <ZelkSystemBars />
      <PageFrame leave="close" title={blogPost.title}>
        <PostVideo asset={video} blogPost={blogPost} isFullScreen />
      </PageFrame>
    </ThemeProvider>
  );
}
