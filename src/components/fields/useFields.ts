import { useRef, useState } from 'react';

type Partly<Values, Value> = { [Name in keyof Values]?: Value };

interface State<Values, FieldError> {
  first: Values;
  values: Values;
  /** True where a field shows its validation error; otherwise the error that the bank returned. */
  shown: Partly<Values, true | FieldError>;
}

/**
 * The values and errors of a form. A field shows its error once it has lost focus:
 * `<TextField label="Name" {...fields.propsOf('name')} />`.
 *
 * A phone may report the last key and the press on "Save" together, before the form is drawn again. So a handler reads
 * `fields.values` when it runs, and not what was drawn.
 */
export function useFields<Values extends object, FieldError = string>(
  initial: Values,
  errorsOf: (values: Values) => Partly<Values, FieldError>,
) {
  const [drawn, draw] = useState<State<Values, FieldError>>({
    first: initial,
    values: initial,
    shown: {},
  });
  const newest = useRef(drawn);
  const update = (changes: Partial<State<Values, FieldError>>) => {
    newest.current = { ...newest.current, ...changes };
    draw(newest.current);
  };

  const errors = () => errorsOf(newest.current.values);
  const isInvalid = () => Object.values(errors()).some(Boolean);
  const errorOf = (name: keyof Values): FieldError | undefined => {
    const one = newest.current.shown[name];
    return one === true ? errors()[name] : (one as FieldError | undefined);
  };

  /** A changed field drops the bank's error and shows its validation error instead. */
  function change(changes: Partial<Values> | ((values: Values) => Partial<Values>)) {
    const { values, shown: before } = newest.current;
    const changed = typeof changes === 'function' ? changes(values) : changes;
    const shown = { ...before };
    for (const name in changed)
      if (shown[name] && changed[name] !== values[name]) shown[name] = true;
    update({ values: { ...values, ...changed }, shown });
  }
  const setErrors = (shown: Partly<Values, true | FieldError>) =>
    update({ shown: { ...newest.current.shown, ...shown } });

  return {
    get values() {
      return newest.current.values;
    },
    /** True even while the invalid field doesn't show its error yet. */
    get isInvalid() {
      return isInvalid();
    },
    get hasChanges() {
      const { first, values } = newest.current;
      return (Object.keys(first) as (keyof Values)[]).some((name) => first[name] !== values[name]);
    },
    errorOf,
    change,
    /** Shows a field's validation error (`{ name: true }`) or the bank's error; undefined hides it. */
    setErrors,
    propsOf: <Name extends keyof Values>(name: Name) => ({
      value: newest.current.values[name],
      onChange: (value: Values[Name]) => change({ [name]: value } as Partly<Values, any>),
      // Keeps an error that the bank returned.
      onBlur: () =>
        setErrors({ [name]: newest.current.shown[name] ?? true } as Partly<Values, any>),
      error: errorOf(name),
    }),
    /** Returns whether the form can be sent, and makes every invalid field show its error. */
    validate() {
      setErrors(
        Object.fromEntries(Object.keys(errors()).map((name) => [name, true])) as Partly<
          Values,
          true
        >,
      );
      return !isInvalid();
    },
    reset: (values: Values) => update({ first: values, values, shown: {} }),
  };
}
