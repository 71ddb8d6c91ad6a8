import { Observability } from '@ledgora/observability';
import type { RouteParam, RouteRecord } from './defineRoute';

/** The route and parameters that a link opens. */
export interface LinkTarget {
  route: RouteRecord;
  params: Record<string, string>;
}

const isParam = (segment: string) => segment.startsWith(':');

/** Why a link's value isn't valid for this parameter; undefined if it is. */
function paramProblem(param: RouteParam, value: unknown): string | undefined {
  if (typeof value !== 'string') return 'not-a-string';
  const { maxLength, pattern } =
    param.type === 'id' ? { maxLength: 20, pattern: '[1-9][0-9]*' } : param;
  if (value.length > maxLength) return 'too-long';
  if (!new RegExp(`^(?:${pattern})$`).test(value)) return 'malformed';
  return undefined;
}

/** Keeps the declared parameters with valid values; the others are dropped and logged. */
function checkedParams(route: RouteRecord, given: Map<string, unknown>): Record<string, string> {
  const checked: Record<string, string> = {};
  for (const param of route.params ?? []) {
    if (!given.has(param.name)) continue;
    const value = given.get(param.name);
    const problem = paramProblem(param, value);
    if (problem)
      Observability.logger.warn({
        tags: ['linkTable', 'checkedParams'],
        message: `Dropped parameter ${param.name} of ${route.name}: ${problem}`,
      });
    else checked[param.name] = value as string;
    given.delete(param.name);
  }
  if (given.size > 0)
    Observability.logger.warn({
      tags: ['linkTable', 'checkedParams'],
      message: `Dropped ${given.size} undeclared parameters of ${route.name}`,
    });
  return checked;
}

function decoded(text: string): string | undefined {
  try {
    return decodeURIComponent(text);
  } catch {
    return undefined;
  }
}

/** The parameters in a link's path; undefined if the link is for another route. */
function matchedSegments(pattern: string, path: string[]): Map<string, unknown> | undefined {
  const segments = pattern.split('/');
  if (segments.length !== path.length) return undefined;
  if (!segments.every((segment, i) => isParam(segment) || segment === path[i])) return undefined;
  return new Map(
    segments.flatMap((segment, i) =>
      isParam(segment) ? [[segment.slice(1), decoded(path[i] ?? '')] as const] : [],
    ),
  );
}

/** Finds the route for a link's path, among those that links may open. */
export function findLinkTarget(
  link: string,
  routes: readonly RouteRecord[],
): LinkTarget | undefined {
  const [path = '', query = ''] = (link.split('#')[0] ?? '').split('?');
  const segments = path.split('/').filter(Boolean);
  const linkable = routes
    .filter((route) => route.path && route.linkable !== false)
    // A fixed path goes before one with parameters.
    .sort((a, b) => Number(a.path?.includes(':')) - Number(b.path?.includes(':')));

  for (const route of linkable) {
    const filled = matchedSegments(route.path ?? '', segments);
    if (!filled) continue;
    const required = [...filled.keys()];
    const params = checkedParams(route, new Map([...new URLSearchParams(query), ...filled]));
    if (!required.every((name) => name in params)) return undefined;
    return { route, params };
  }
  return undefined;
}

/** The path of a link to this app; undefined for all others. */
export function bankingPath(url: string, hosts: readonly string[]): string | undefined {
  const [, scheme, host, rest = ''] = /^([\w.+-]+):\/\/([^/?#]*)(.*)$/.exec(url) ?? [];
  if (scheme === 'com.vendrix.banking') return `${host}${rest}`;
  const bare = host?.replace(/:\d+$/, '') ?? '';
  return scheme?.startsWith('http') && hosts.includes(bare) ? rest.replace(/^\//, '') : undefined;
}
