import { useEffect } from 'react';
import { useDispatch, useSelector } from 'react-redux';
import { getZelkUser } from './actions';
import { getUserInfoFromToken } from './member-claims';
import { type AuthRoot, setIsConfigured } from './state';

/** Runs once for the life of the app, high in the tree: keeps the user record in step with the ID token. */
export function useUserAuth() {
  const dispatch = useDispatch();
  const idToken = useSelector((state: AuthRoot) => state.auth.idToken);

  useEffect(() => {
    dispatch(setIsConfigured(true));
  }, [dispatch]);

  useEffect(() => {
    if (idToken) dispatch(getZelkUser(getUserInfoFromToken(idToken)));
  }, [dispatch, idToken]);
}
