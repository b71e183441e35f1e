import type { Router } from 'express'
import type { PlatformContext } from '../context'

export function staffPermissions(_router: Router, _context: PlatformContext): void {}
