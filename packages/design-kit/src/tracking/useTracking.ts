import { useRef, useState } from 'react';
import { getScreenName, type InteractionDetails, recordInteraction } from './InteractionTracking';
import type { ComponentType, InteractionType } from './vocabulary';

export interface TrackingContext {
  trackingName?: string;
  /** The value reported with the interaction. */
  componentValue?: string;
}

/** Taken by every interactive element. */
export interface TrackingProps {
  /** Upper camel case, from the screen and the element: "NetworkErrorRetryButton". */
  trackingName?: string;
  /** Passed down by a parent; its name replaces the element's own. */
  trackingContext?: TrackingContext;
  disableTracking?: boolean;
}

export interface TrackedEvent {
  componentType: ComponentType;
  interactionType: InteractionType;
  componentValue?: string;
}

type TrackerCall = TrackingProps & TrackingContext & Partial<TrackedEvent>;
export type Tracker = (call: TrackerCall, details?: InteractionDetails) => void;
type Trackers<Name extends string> = Record<`track${Capitalize<Name>}`, Tracker>;

/** The tracking context that an element's own properties describe. */
export function toTrackingContext({ trackingName, componentValue }: TrackingContext) {
  return { trackingName, ...(componentValue !== undefined && { componentValue }) };
}

/**
 * Returns a tracker for each callback: `trackOnPress` for `onPress`. With a debounce, only the last
 * call of a burst is recorded.
 */
export function useTracking<Name extends string>(
  events: Record<Name, TrackedEvent>,
  { debounceMs = 0 }: { debounceMs?: number } = {},
): Trackers<Name> {
  const latest = useRef(events);
  latest.current = events;
  const [trackers] = useState(() => {
    const names = Object.keys(events) as Name[];
    const entries = names.map((name) => [
      `track${name[0]?.toUpperCase()}${name.slice(1)}`,
      debounced((call, details) => track(latest.current[name], call, details), debounceMs),
    ]);
    return Object.fromEntries(entries) as Trackers<Name>;
  });
  return trackers;
}

export function track(event: TrackedEvent, call: TrackerCall, metadata?: InteractionDetails) {
  if (call.disableTracking) return;
  const { trackingContext } = call;
  recordInteraction({
    screenName: getScreenName(),
    componentType: call.componentType ?? event.componentType,
    interactionType: call.interactionType ?? event.interactionType,
    componentName: trackingContext?.trackingName ?? call.trackingName,
    componentValue: trackingContext?.componentValue ?? call.componentValue ?? event.componentValue,
    metadata,
  });
}

function debounced(tracker: Tracker, ms: number): Tracker {
  if (ms === 0) return tracker;
  let timer: ReturnType<typeof setTimeout> | undefined;
  return (...call) => {
    clearTimeout(timer);
    timer = setTimeout(() => tracker(...call), ms);
  };
}
