import { type ReactNode, useLayoutEffect } from 'react';
import type { ComponentType, InteractionType } from './vocabulary';

/** Something that the user did, with the screen on which they did it. */
export interface TrackedInteraction {
  screenName: string;
  componentType: ComponentType;
  interactionType: InteractionType;
  /** The element's tracking name. */
  componentName?: string;
  componentValue?: string;
  metadata?: InteractionDetails;
}

export interface InteractionDetails {
  /** JSON text of details that may identify a person. */
  eventDetailsSensitive?: string;
}

export interface Navigation {
  routes: readonly { name: string }[];
}

export interface InteractionWatcher {
  processInteraction(interaction: TrackedInteraction): void;
  processNavigation(navigation: Navigation): void;
}

const watchers = new Set<InteractionWatcher>();
let screenName = '';

/** Called for each screen that becomes visible. Later interactions are reported with its name. */
export const NavigationHandler = {
  onNavigationOccurred(navigation: Navigation) {
    screenName = navigation.routes.at(-1)?.name ?? '';
    for (const watcher of watchers) watcher.processNavigation(navigation);
  },
};

export const getScreenName = () => screenName;

export function recordInteraction(interaction: TrackedInteraction) {
  for (const watcher of watchers) watcher.processInteraction(interaction);
}

/** Sends all interactions to the watchers while it is mounted. Used once, near the root. */
export function InteractionTracking({
  configuration: { interactionWatchers },
  children,
}: {
  configuration: { interactionWatchers: readonly InteractionWatcher[] };
  children?: ReactNode;
}) {
  useLayoutEffect(() => {
    for (const watcher of interactionWatchers) watchers.add(watcher);
    return () => {
      for (const watcher of interactionWatchers) watchers.delete(watcher);
    };
  }, [interactionWatchers]);
  return children;
}
