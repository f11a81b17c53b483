import { useKeyboardHeight } from '@platform/keyboard';
import { createContext, type ReactNode, use, useReducer, useState } from 'react';
import { type LayoutChangeEvent, ScrollView, StyleSheet, View } from 'react-native';
import { ReachByKeys } from '../layout/ReachByKeys';
import { MainActionContext } from '../sheets/sheet-work';
import { Box } from '../styles/Box';
import { useZelkSafeInsets } from '../surfaces/insets/safe-insets';
import { ModalHeightContext, useScreenPresentationContext } from '../surfaces/insets/screen-presentation';
import { Heading } from '../typography/families';
import { useHasLargerText } from '../typography/larger-text';
import { ScreenTitleContext } from '../typography/screen-title';
import { GROWTH_BESIDE_BUTTON, TextGrowthContext } from '../typography/text-growth';
import { PageHeader, type PageHeaderProps } from './PageHeader';
import { PageStart } from './PageStart';
import { PullToRefresh } from './PullToRefresh';
import { PAGE_END_PADDING, pageColumn } from './page-layout';
import { ScrollToEndContext, ScrollUpToContext, scrollUpTo } from './scroll-up-to';
import { Secondary } from './text';
import { useRevealFocusedField } from './use-reveal-focused-field';

export interface PageFrameProps extends PageHeaderProps {
  /** The screen's main action. It stays in view, above the keyboard. */
  footer?: ReactNode;
  /**
   * Small print or a consent above the main action. With larger text it ends the page's `PageContent`, since it would push
   * the button out of sight.
   */
  footerNote?: ReactNode;
  /** For a page over a background of its own. */
  isTransparent?: boolean;
  /**
   * The content ends above the home indicator and Android's buttons. For what can't be padded at its own end: a partner's web
   * page may have a button there.
   */
  keepsBottomInset?: boolean;
  testID?: string;
  children?: ReactNode;
}

const BottomInsetContext = createContext(0);
const EndNoteContext = createContext<ReactNode>(undefined);
/** What the member chooses while the main action is working would no longer be sent. */
const IsActingContext = createContext(false);
/** Tells the page's content of the buttons that are working in its footer. */
const CountActionsContext = createContext<(change: 1 | -1) => void>(() => {});

/** The padding at the end of a page's scrolling content, so that its last item clears the home indicator. */
export const usePageEndPadding = () => use(BottomInsetContext) + PAGE_END_PADDING;

/**
 * The main action of a page, above the home indicator. `Page` and `PageFrame` draw it by their `footer`; use it directly
 * only where the footer shares state with content of its own within the page.
 */
export function PageFooter({ children }: { children: ReactNode }) {
  const { bottom } = useZelkSafeInsets();
  // An open keyboard covers the home indicator.
  const paddingBottom = useKeyboardHeight() > 0 ? 0 : bottom;
  return (
    <Box borderColor="element/foreground/contour/divider" style={[styles.footer, { paddingBottom }]}>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        scrollsToTop={false}
        alwaysBounceVertical={false}
        contentContainerStyle={styles.footerContent}
      >
        <TextGrowthContext value={GROWTH_BESIDE_BUTTON}>
          <MainActionContext value={use(CountActionsContext)}>{children}</MainActionContext>
        </TextGrowthContext>
      </ScrollView>
    </Box>
  );
}

/** A page without the scroll view, for content that scrolls by itself: a `PageList`, tabs or a map. */
export function PageFrame({
  footer,
  footerNote,
  isTransparent,
  keepsBottomInset,
  testID,
  children,
  ...header
}: PageFrameProps) {
  const isNoteInContent = useHasLargerText();
  const keyboardHeight = useKeyboardHeight();
  const { top, bottom } = useZelkSafeInsets();
  // A modal starts below the status bar.
  const { isModal } = useScreenPresentationContext();
  const paddingTop = isModal ? 0 : top;
  const [modalHeight, setModalHeight] = useState<number>();
  const measure = ({ nativeEvent }: LayoutChangeEvent) => setModalHeight(nativeEvent.layout.height);
  const contentInset = footer || keyboardHeight > 0 ? 0 : bottom;
  const [actionCount, changeActionCount] = useReducer((count: number, change: 1 | -1) => count + change, 0);
  return (
    <Box
      testID={testID}
      flex={1}
      bg={isTransparent ? undefined : 'element/background/section'}
      onLayout={isModal ? measure : undefined}
      style={{ paddingTop, paddingBottom: keyboardHeight }}
    >
      <ModalHeightContext value={modalHeight}>
        <CountActionsContext value={changeActionCount}>
          <PageStart>
            <PageHeader {...header} />
            <BottomInsetContext value={keepsBottomInset ? 0 : contentInset}>
              <EndNoteContext value={isNoteInContent && footerNote}>
                <IsActingContext value={actionCount > 0}>
                  <View style={[styles.fill, keepsBottomInset && { paddingBottom: contentInset }]}>{children}</View>
                </IsActingContext>
              </EndNoteContext>
            </BottomInsetContext>
          </PageStart>
          {footer && (
            <PageFooter>
              {!isNoteInContent && footerNote}
              {footer}
            </PageFooter>
          )}
        </CountActionsContext>
      </ModalHeightContext>
    </Box>
  );
}

interface PageContentProps {
  /** A large title at the top of the content. Use this or the header's `title`, not both. */
  heading?: string;
  /** A sentence under the heading. */
  description?: string;
  /** Hides the description from session recordings. */
  mask?: boolean;
  /** Turns on pull to refresh. The spinner shows until a returned promise settles. */
  onRefresh?: () => unknown;
  children?: ReactNode;
}

/** The scrolling column of a `Page`. Use it directly only inside a `PageFrame`, such as below tabs. */
export function PageContent({ heading, description, mask, onRefresh, children }: PageContentProps) {
  const paddingBottom = usePageEndPadding();
  const revealFocusedField = useRevealFocusedField();
  return (
    <ScrollView
      {...revealFocusedField}
      keyboardShouldPersistTaps="handled"
      refreshControl={onRefresh && <PullToRefresh onRefresh={onRefresh} />}
      contentContainerStyle={[styles.content, { paddingBottom }, use(IsActingContext) && styles.acting]}
    >
      <ReachByKeys />
      {heading && (
        <Box gap="between-xs">
          {/* The cap keeps a long word within the width of a small phone. */}
          <ScreenTitleContext value={true}>
            <Heading.Xl maxFontSizeMultiplier={1.75}>{heading}</Heading.Xl>
          </ScreenTitleContext>
          <Secondary.Md mask={mask}>{description}</Secondary.Md>
        </Box>
      )}
      <ScrollUpToContext value={(view) => scrollUpTo(view, revealFocusedField.ref.current)}>
        <ScrollToEndContext value={() => revealFocusedField.ref.current?.scrollToEnd({ animated: false })}>
          {children}
        </ScrollToEndContext>
      </ScrollUpToContext>
      {use(EndNoteContext)}
    </ScrollView>
  );
}

export type PageProps = PageFrameProps & PageContentProps;

/** An inner screen: a fixed header, scrolling content and an optional fixed footer. Handles safe areas and the keyboard. */
export function Page({ heading, description, mask, onRefresh, children, ...frame }: PageProps) {
  return (
    <PageFrame {...frame}>
      <PageContent heading={heading} description={description} mask={mask} onRefresh={onRefresh}>
        {children}
      </PageContent>
    </PageFrame>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { ...pageColumn, flexGrow: 1, gap: 20, paddingTop: 8 },
  acting: { pointerEvents: 'none' },
  /** With large text on a small phone the footer scrolls instead of crowding out the content. */
  footer: { maxHeight: '50%', borderTopWidth: StyleSheet.hairlineWidth },
  footerContent: { ...pageColumn, gap: 8, paddingTop: 12, paddingBottom: 8 },
});
