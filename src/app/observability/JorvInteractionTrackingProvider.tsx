import {
  ComponentType,
  InteractionTracking,
  InteractionType,
  type InteractionWatcher,
  type TrackedInteraction,
} from '@ledgora/design-kit';
import type { JorvClient } from '@ledgora/observability';
import { type PropsWithChildren, useMemo } from 'react';
import { useJorv } from '#core/reports';

/** Reports what the user presses, together with the screen. */
export class LedgoraJorvInteractionWatcher implements InteractionWatcher {
  constructor(private readonly client: JorvClient) {}

  processInteraction(interaction: TrackedInteraction) {
    const componentType = ComponentType[interaction.componentType];
    const interactionType = InteractionType[interaction.interactionType];
    // Native views may report kinds that the tracking library doesn't know.
    if (!componentType || !interactionType) return;
    this.client.trackInteraction({
      screenName: interaction.screenName,
      componentType,
      interactionType,
      trackingName: interaction.componentName,
      componentValue: interaction.componentValue,
      eventDetailsSensitive: interaction.metadata?.eventDetailsSensitive,
    });
  }

  /** The navigation reporter reports the screens. */
  processNavigation() {}
}

export function JorvInteractionTrackingProvider({ children }: PropsWithChildren) {
  const client = useJorv();
  const configuration = useMemo(
    () => ({ interactionWatchers: [new LedgoraJorvInteractionWatcher(client)] }),
    [client],
  );
  return <InteractionTracking configuration={configuration}>{children}</InteractionTracking>;
}
