import { keyStore } from '@ledgora/platform';
import { renderHook, waitFor } from '@testing-library/react-native';
import { createElement, type PropsWithChildren } from 'react';
import * as states from './debugStates';
import { useDebugNowFeedItems } from './useDebugNowFeedItems';

jest.mock('#core/settings', () => ({
  ...jest.requireActual('#core/settings'),
  IS_INTERNAL_BUILD: true,
}));

const stored = {
  'check-deposit': { REQUIRES_USER_ACTION: true },
  'idv-challenge': 'ACTIVE',
  insights: true,
  'physical-card': 'expired',
  remediation: true,
  'two-step-auth': true,
};

const Providers = ({ children }: PropsWithChildren) =>
  [
    states.IdvChallengeDebugProvider,
    states.CheckDepositDebugProvider,
    states.InsightsDebugProvider,
    states.PhysicalCardDebugProvider,
    states.RemediationDebugProvider,
    states.TwoStepAuthDebugProvider,
  ].reduce((inner, Provider) => createElement(Provider, null, inner), children);

test('developers see the samples that they have switched on, and nothing without a provider', async () => {
  for (const [name, state] of Object.entries(stored))
    await keyStore.setItem(`debug:now-feed:${name}`, JSON.stringify(state));

  const { result } = renderHook(useDebugNowFeedItems, { wrapper: Providers });
  await waitFor(() =>
    expect(result.current.map(({ id }) => id)).toEqual([
      'debug-idv-challenge',
      'debug-physical-card',
      'debug-remediation',
      'debug-insights',
      'mock-two-step-auth',
      'debug-check-deposit-issues',
    ]),
  );
  expect(renderHook(useDebugNowFeedItems).result.current).toEqual([]);
});
