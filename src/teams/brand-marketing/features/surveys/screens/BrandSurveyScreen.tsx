import { BrandUpdateContainer } from '@app/shared/app-update/BrandUpdateContainer';
import type { ScreenProps } from '@core/services/navigation/route-params';
import { useStepBack } from '@core/services/navigation/use-step-back';
import { useZelkNavigation } from '@core/services/navigation/use-zelk-navigation';
import { Skeleton } from '@kit/controls/skeletons/Skeleton';
import { LoadingState } from '@kit/screen/loading';
import { PageContent, PageFrame } from '@kit/screen/Page';
import { PageStart } from '@kit/screen/PageStart';
import { EmptyState, ErrorState } from '@kit/screen/states';
import { Box } from '@kit/styles/Box';
import { ThemeProvider } from '@kit/theme/ThemeProvider';
import { useThemeType } from '@kit/theme/use-theme-type';
import { SurveyBackground, SurveyFooter, SurveyHeader } from '../parts/chrome';
import { ForcedColorModeProvider } from '../parts/forced-color-mode';
import { IntroScreen } from '../parts/IntroScreen';
import { QuestionPage } from '../parts/QuestionPage';
import { type SurveySteps, useSurvey, useSurveyLoading } from '../use-survey';

const Loading = () => (
  <LoadingState>
    <Skeleton width="80%" height={32} />
    <Skeleton height={220} borderRadius={16} />
    <Skeleton width="60%" height={16} />
  </LoadingState>
);

function SurveyPage({ steps }: { steps: SurveySteps }) {
  const { navigateTo } = useZelkNavigation();
  const { survey, state } = steps;
  const { landingPage, completionPage, closedPage } = survey?.displayProperties ?? {};
  if (!state.sheetReady) return <Loading />;
  if (state.currentView === 'question') return <QuestionPage steps={steps} />;
  if (state.currentView === 'intro') return <IntroScreen title="We’d love your thoughts" {...landingPage} />;
  if (state.currentView === 'completion') return <IntroScreen title="Thank you!" {...completionPage} />;
  if (state.currentView === 'closed') return <IntroScreen title="This survey is closed" {...closedPage} />;
  if (steps.isGone) {
    return (
      <EmptyState
        icon="chat-regular"
        title="This survey is no longer available"
        text="Thanks for wanting to take part."
        action={{ label: 'Go to For you', onPress: () => navigateTo('CatalogHome') }}
      />
    );
  }
  return (
    <ErrorState
      title="Something went wrong"
      text="We encountered an error while loading the survey. Please try again later."
      onRetry={steps.retry}
      error={steps.error}
    />
  );
}

function SurveyContent({ surveyId }: { surveyId: string }) {
  const steps = useSurvey(surveyId);
  const { survey, state } = steps;
  const leaveFromAnyStep = useStepBack(state.currentView === 'question', steps.back);
  const backgroundImage = survey?.displayProperties?.backgroundImage;
  const step = `${state.currentView}-${state.currentQuestionIdx}`;
  const hasFooter = state.sheetReady && state.currentView !== 'error';
  return (
    <Box flex={1} bg="element/background/section" testID="brand-survey">
      {backgroundImage && <SurveyBackground backgroundImage={backgroundImage} />}
      {/* Lies over the page's own header, which stays empty. */}
      <SurveyHeader {...steps} close={() => leaveFromAnyStep(steps.close)} />
      <PageFrame isTransparent leave="none" footer={hasFooter && <SurveyFooter key={step} {...steps} />}>
        <PageStart key={step}>
          <PageContent>
            <SurveyPage steps={steps} />
          </PageContent>
        </PageStart>
      </PageFrame>
    </Box>
  );
}

export default function BrandSurveyScreen({ route }: ScreenProps<'BrandSurvey'>) {
  const { surveyId } = route.params;
  const survey = useSurveyLoading(surveyId);
  const appMode = useThemeType();
  const mode = survey?.displayProperties?.colorTheme?.darkMode === true ? 'dark' : appMode;
  return (
    <BrandUpdateContainer screenName="BrandSurvey">
      <ThemeProvider colorOptions={{ mode }}>
        <ForcedColorModeProvider mode={mode}>
          <SurveyContent surveyId={surveyId} />
        </ForcedColorModeProvider>
      </ThemeProvider>
    </BrandUpdateContainer>
  );
}
