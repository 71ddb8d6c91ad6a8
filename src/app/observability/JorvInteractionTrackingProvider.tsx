import { ComponentType, InteractionTracking, InteractionType } from '@ledgora/design-kit';
import type { JorvClient } from '@ledgora/observability';
import { type PropsWithChildren, useMemo } from 'react';
import { useJorv } from './JorvProvider';

interface TrackedInteraction {
  screenName: string;
  componentType: string;
  interactionType: string;
  componentName?: string;
  componentValue?: string;
  metadata?: Record<string, unknown>;
}

/** Ties what the user touches to the screen on which they touched it. */
export class LedgoraJorvInteractionWatcher {
  constructor(private readonly client: JorvClient) {}

  processInteraction(interaction: TrackedInteraction) {
    const componentType = memberOf(ComponentType, interaction.componentType);
    const interactionType = memberOf(InteractionType, interaction.interactionType);
    if (!componentType || !interactionType) return;
    const details = interaction.metadata?.eventDetailsSensitive;
    this.client.trackInteraction({
      screenName: interaction.screenName,
      componentType,
      interactionType,
      trackingName: interaction.componentName,
      componentValue: interaction.componentValue,
      eventDetailsSensitive: typeof details === 'string' ? details : undefined,
    });
  }

  /** The navigation reporter reports the screens. */
  processNavigation() {}
}

const memberOf = (vocabulary: Record<string, string>, name: string) =>
  Object.hasOwn(vocabulary, name) ? vocabulary[name] : undefined;

export function JorvInteractionTrackingProvider({ children }: PropsWithChildren) {
  const client = useJorv();
  const configuration = useMemo(
    () => ({ interactionWatchers: [new LedgoraJorvInteractionWatcher(client)] }),
    [client],
  );
  return <InteractionTracking configuration={configuration}>{children}</InteractionTracking>;
}
