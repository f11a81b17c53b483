import { Portal } from '@platform/portal';
import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { type Context, type ReactNode, use } from 'react';
import { LayoutInsetsContext } from '../../surfaces/insets/layout-insets';
import { ScreenPresentationContext } from '../../surfaces/insets/screen-presentation';
import { ZelkThemeContext } from '../../theme/ThemeProvider';

/** On phones a portal's children are drawn by its host and would see the host's theme, screen and route. */
const carried = [
  ZelkThemeContext,
  ScreenPresentationContext,
  LayoutInsetsContext,
  NavigationContext,
  NavigationRouteContext,
] as Context<unknown>[];

/** The platform's portal, with the surroundings of the screen that it was opened from. */
export function CarriedPortal({ children }: { children?: ReactNode }) {
  let content = children;
  for (const Surrounding of carried) content = <Surrounding value={use(Surrounding)}>{content}</Surrounding>;
  return <Portal>{content}</Portal>;
}
