import { useState } from 'react';

type Partly<Values, Value> = { [Name in keyof Values]?: Value };

/**
 * What is typed into a form, and what is wrong with it. A field tells what is wrong with it once it has
 * been left: `<TextField label="Name" {...fields.propsOf('name')} />`.
 */
export function useFields<Values extends object, Problem = string>(
  initial: Values,
  problemsOf: (values: Values) => Partly<Values, Problem>,
) {
  const [{ first, values, told }, setState] = useState<{
    first: Values;
    values: Values;
    /** True where a field tells what is wrong with it now; otherwise what the bank said of it. */
    told: Partly<Values, true | Problem>;
  }>({ first: initial, values: initial, told: {} });

  const problems = problemsOf(values);
  const isWrong = Object.values(problems).some(Boolean);
  const problemOf = (name: keyof Values): Problem | undefined => {
    const one = told[name];
    return one === true ? problems[name] : (one as Problem | undefined);
  };

  /** What the bank said of a field is over with its next change. */
  const change = (changes: Partial<Values> | ((values: Values) => Partial<Values>)) =>
    setState((before) => {
      const changed = typeof changes === 'function' ? changes(before.values) : changes;
      const told = { ...before.told };
      for (const name in changed)
        if (told[name] && changed[name] !== before.values[name]) told[name] = true;
      return { ...before, values: { ...before.values, ...changed }, told };
    });
  const tell = (told: Partly<Values, true | Problem>) =>
    setState((before) => ({ ...before, told: { ...before.told, ...told } }));

  return {
    values,
    /** True also while the wrong field doesn't say so yet. */
    isWrong,
    hasChanges: (Object.keys(first) as (keyof Values)[]).some(
      (name) => first[name] !== values[name],
    ),
    problemOf,
    change,
    /** Shows what is wrong with a field, `{ name: true }`, or what the bank said of it; or hides it. */
    tell,
    propsOf: <Name extends keyof Values>(name: Name) => ({
      value: values[name],
      onChange: (value: Values[Name]) => change({ [name]: value } as Partly<Values, any>),
      // What the bank said of it stays.
      onBlur: () =>
        setState((before) => ({
          ...before,
          told: { ...before.told, [name]: before.told[name] ?? true },
        })),
      error: problemOf(name),
    }),
    /** Whether all of it can be sent. From now on every field tells what is wrong with it. */
    check() {
      tell(Object.fromEntries(Object.keys(problems).map((name) => [name, true])) as typeof told);
      return !isWrong;
    },
    /** Begins anew with other values. */
    reset: (values: Values) => setState({ first: values, values, told: {} }),
  };
}
