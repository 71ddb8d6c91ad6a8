import type { AppTheme } from '@ledgora/design-tokens';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import type { BusinessFeatureCode } from '#core/business';
import type { BetaFlagName, DeviceFlag } from '#core/flags';

export type PresentationStyle = 'formSheet' | 'transparentModal' | 'fullScreenModal' | 'webView';

/** A parameter that a link from outside may set, with what its text must look like. */
export type RouteParam = { name: string; description: string; examples?: readonly string[] } & (
  | { type: 'id' }
  | { type: 'opaque'; maxLength: number; pattern: string; reason: string }
);

export interface RouteRecord {
  /** "ledgora:" and the name in kebab case. */
  id: `ledgora:${string}`;
  /** What other screens open it by: `navigation.navigate(name, params)`. */
  name: string;
  component: ComponentType<any> & {
    /** Fetches the screen's code before it is opened. */
    preload?(): Promise<void>;
  };
  navigationType: 'tab' | 'screen' | 'modal';
  /**
   * Replaces the options of the presentation style's group, key by key. On a phone `gestureEnabled` has no effect:
   * there a swipe from the edge is the back button, and a sheet can always be dragged down.
   */
  options?: NativeStackNavigationOptions | ((theme: AppTheme) => NativeStackNavigationOptions);
  presentationStyle?: PresentationStyle;
  path?: string;
  /** False keeps the path out of reach of links from outside. */
  linkable?: boolean;
  params?: readonly RouteParam[];
  initialParams?: object;
  title: { en: string } & Record<string, string>;
  /** The screen exists only while all of these hold. */
  eligibility?: {
    internalOnly?: boolean;
    /** Only builds that customers don't get have the screen. */
    developmentOnly?: boolean;
    platforms?: readonly ('android' | 'ios')[];
    flags?: readonly BetaFlagName[];
    deviceFlags?: readonly DeviceFlag[];
    businessFeatures?: readonly BusinessFeatureCode[];
    /** Keeps the route and says that the page isn't available. */
    fallback?: 'not-capable';
  };
  tabConfig?: {
    order: number;
    icon: string;
    activeIcon: string;
    accessibilityLabelKey: string;
  };
  /** True on the one route that the app starts with. */
  initialRoute?: boolean;
  /** Loaded on request, and not when the app starts. */
  metadata?: () => Promise<RouteMetadata>;
}

export interface RouteMetadata {
  search: {
    description: string;
    terms: readonly string[];
    tasks: readonly string[];
    category: string;
  };
}

/** Types a route record and returns it unchanged. */
export const defineRoute =
  () =>
  <const Route extends RouteRecord>(record: Route): Route =>
    record;
