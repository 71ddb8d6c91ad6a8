import { useState } from 'react';

type Partly<Values, Value> = { [Name in keyof Values]?: Value };

/**
 * The values and errors of a form. A field shows its error once it has lost focus:
 * `<TextField label="Name" {...fields.propsOf('name')} />`.
 */
export function useFields<Values extends object, FieldError = string>(
  initial: Values,
  errorsOf: (values: Values) => Partly<Values, FieldError>,
) {
  const [{ first, values, shown }, setState] = useState<{
    first: Values;
    values: Values;
    /** True where a field shows its validation error; otherwise the error that the bank returned. */
    shown: Partly<Values, true | FieldError>;
  }>({ first: initial, values: initial, shown: {} });

  const errors = errorsOf(values);
  const isInvalid = Object.values(errors).some(Boolean);
  const errorOf = (name: keyof Values): FieldError | undefined => {
    const one = shown[name];
    return one === true ? errors[name] : (one as FieldError | undefined);
  };

  /** A changed field drops the bank's error and shows its validation error instead. */
  const change = (changes: Partial<Values> | ((values: Values) => Partial<Values>)) =>
    setState((before) => {
      const changed = typeof changes === 'function' ? changes(before.values) : changes;
      const shown = { ...before.shown };
      for (const name in changed)
        if (shown[name] && changed[name] !== before.values[name]) shown[name] = true;
      return { ...before, values: { ...before.values, ...changed }, shown };
    });
  const setErrors = (shown: Partly<Values, true | FieldError>) =>
    setState((before) => ({ ...before, shown: { ...before.shown, ...shown } }));

  return {
    values,
    /** True even while the invalid field doesn't show its error yet. */
    isInvalid,
    hasChanges: (Object.keys(first) as (keyof Values)[]).some(
      (name) => first[name] !== values[name],
    ),
    errorOf,
    change,
    /** Shows a field's validation error (`{ name: true }`) or the bank's error; undefined hides it. */
    setErrors,
    propsOf: <Name extends keyof Values>(name: Name) => ({
      value: values[name],
      onChange: (value: Values[Name]) => change({ [name]: value } as Partly<Values, any>),
      // Keeps an error that the bank returned.
      onBlur: () =>
        setState((before) => ({
          ...before,
          shown: { ...before.shown, [name]: before.shown[name] ?? true },
        })),
      error: errorOf(name),
    }),
    /** Returns whether the form can be sent, and makes every invalid field show its error. */
    validate() {
      setErrors(
        Object.fromEntries(Object.keys(errors).map((name) => [name, true])) as typeof shown,
      );
      return !isInvalid;
    },
    reset: (values: Values) => setState({ first: values, values, shown: {} }),
  };
}
